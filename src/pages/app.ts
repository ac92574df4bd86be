document.body.textContent = 'Zolva VJ Studio'
